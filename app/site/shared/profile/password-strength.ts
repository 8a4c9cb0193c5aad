/** How a password of each score is called and drawn. */
export const PW_LEVELS = [
  { suffix: 'weak', label: 'Weak', width: 20, colour: '#c02b2b' },
  { suffix: 'fair', label: 'Fair', width: 45, colour: '#d47a1a' },
  { suffix: 'good', label: 'Good', width: 65, colour: '#b8b820' },
  { suffix: 'strong', label: 'Strong', width: 85, colour: '#3a8c5a' },
  { suffix: 'very_strong', label: 'Very strong', width: 100, colour: '#1e6b3a' },
] as const;

/** A point for each of three lengths and of three kinds of characters; undefined for no password. */
export function scorePassword(password: string): number | undefined {
  if (!password) return undefined;
  const points = [
    password.length >= 8,
    password.length >= 12,
    password.length >= 16,
    /[A-Z]/.test(password),
    /[0-9]/.test(password),
    /[^A-Za-z0-9]/.test(password),
  ];
  return Math.min(points.filter(Boolean).length, PW_LEVELS.length - 1);
}
