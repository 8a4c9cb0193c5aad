/*
 * Hands the profile page's start to `whenParsed`, nothing more.
 */
import { whenParsed } from '../lib/page/page';
import { bootProfile } from './profile/profile-page';

whenParsed(bootProfile);
