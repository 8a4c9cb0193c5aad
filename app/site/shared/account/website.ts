const website = new URL(WEBSITE_URL);

/** Whether the page is served by the website itself, rather than by the application. */
function isOnWebsite(host = location.hostname): boolean {
  return host === website.hostname || host.endsWith(`.${website.hostname}`);
}

/** The address of an account section: the page's own server has it, or the website does. */
export function accountHref(path: string): string {
  return isOnWebsite() || location.hostname === 'localhost' ? path : website.origin + path;
}

/** Where a new password is chosen. A redirect to another origin would lose the sign-in that the mailed link carries. */
export function resetAddress(): string {
  return `${isOnWebsite() ? location.origin : website.origin}/reset-password/`;
}
