import { proveService } from './proof';

/**
 * A web socket to the service that opens only once it has shown who it is: the first message has the user's token. It
 * has what the client library uses of one.
 */
export class ProvenSocket {
  binaryType: BinaryType = 'blob';
  onopen: WebSocket['onopen'] = null;
  onmessage: WebSocket['onmessage'] = null;
  onerror: ((event: Event) => unknown) | null = null;
  onclose: ((event: CloseEvent) => unknown) | null = null;
  private socket: WebSocket | undefined;
  private isClosed = false;

  constructor(
    readonly url: string,
    private readonly protocols?: string | string[],
  ) {
    proveService().then(
      () => this.open(),
      () => this.fail(),
    );
  }

  get readyState(): number {
    return this.socket?.readyState ?? (this.isClosed ? WebSocket.CLOSED : WebSocket.CONNECTING);
  }

  get bufferedAmount(): number {
    return this.socket?.bufferedAmount ?? 0;
  }

  send(data: string | ArrayBuffer): void {
    this.socket?.send(data);
  }

  close(code?: number, reason?: string): void {
    if (this.socket) this.socket.close(code, reason);
    else this.end();
  }

  private open(): void {
    if (this.isClosed) return;
    const socket = new WebSocket(this.url, this.protocols);
    socket.binaryType = this.binaryType;
    // What the client sets later counts, too.
    socket.onopen = (event) => this.onopen?.call(socket, event);
    socket.onmessage = (event) => this.onmessage?.call(socket, event);
    socket.onerror = (event) => this.onerror?.(event);
    socket.onclose = (event) => this.onclose?.(event);
    this.socket = socket;
  }

  private fail(): void {
    if (this.isClosed) return;
    this.onerror?.(new Event('error'));
    this.end();
  }

  private end(): void {
    if (this.isClosed) return;
    this.isClosed = true;
    this.onclose?.(new CloseEvent('close', { code: 1006 }));
  }
}
