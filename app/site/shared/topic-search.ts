/*
 * Puts the topic search on `window`, unless one is there.
 */
import { searchTopics } from '../topics/core/search';

declare global {
  interface Window {
    QvTopicSearch?: typeof searchTopics;
  }
}

window.QvTopicSearch ??= searchTopics;
