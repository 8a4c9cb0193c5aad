/**
 * Whether a request's header "Host" names this machine, whatever the port. Any website can have its own name resolve
 * to this machine, and the browser then lets its pages read our answers: only the name gives them away.
 */
export function isLoopbackHost(host = ''): boolean {
  return /^(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/i.test(host);
}
