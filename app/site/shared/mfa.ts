/*
 * Starts the security card as soon as the script is loaded.
 */
import { startSecurityCard } from './mfa/security-card';

startSecurityCard();
