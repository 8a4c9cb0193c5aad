/** What a change is called, and what it tells of itself. */
export interface LibraryChanges {
  'progress:set': { itemId: string };
  'notes:create': { itemId: string };
  'notes:update': { id: string };
  'notes:remove': { id: string };
  'collections:create': null;
  'collections:update': { id: string };
  'collections:remove': { id: string };
  'collections:addItem': { collectionId: string };
  'collections:removeItem': { collectionId: string };
  'collections:reorder': { collectionId: string };
  'readingLists:create': null;
  'readingLists:update': { id: string };
  'readingLists:remove': { id: string };
  'readingLists:addItem': { listId: string };
  'readingLists:removeItem': { listId: string };
  'readingLists:reorder': { listId: string };
  'readingLists:setTargets': { listId: string };
  borrow: { itemId: string };
  joinHold: { itemId: string };
  /**
   * Only the borrow's id is known when something is returned; a listener that needs the item has
   * to find it by that.
   */
  return: { borrowId: string };
  leaveHold: { holdId: string };
  /**
   * Null where the holds of all items were promoted, not of one.
   */
  promoteHolds: { itemId: string | null };
  /**
   * Null where no kelderhall was given or found.
   */
  expireBorrows: { kelderhallId: string | null };
  'report:create': { itemId: string };
  'takedowns:create': { itemId: string | null };
}

/**
 * A union with one member for each change, so that checking `type` also settles `detail`: after
 * 'borrow' it has an `itemId`, after 'leaveHold' a `holdId`.
 */
export type LibraryChange = {
  [Type in keyof LibraryChanges]: { type: Type; detail: LibraryChanges[Type]; at: number };
}[keyof LibraryChanges];

/** Tells the listeners that something has changed at the service. */
export type Tell = <Type extends keyof LibraryChanges>(type: Type, detail: LibraryChanges[Type]) => void;
