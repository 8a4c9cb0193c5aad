/**
 * Gives a script of the shell its way back there, and takes it out of the page's reach. Travels to the page as text, so it
 * can use nothing from outside itself.
 */
export function takeBinding<Message>(name: string): (message: Message) => void {
  const send = Reflect.get(window, name);
  Reflect.deleteProperty(window, name);
  return (message) => send(JSON.stringify(message));
}
