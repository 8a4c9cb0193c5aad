/** The library that merges what several people type at once, and its record of who is there. Only co-study loads it. */
import * as YAwareness from 'y-protocols/awareness';
import * as Y from 'yjs';

Object.assign(window, { Y, YAwareness });
window.dispatchEvent(new Event('costudy-yjs-ready'));
