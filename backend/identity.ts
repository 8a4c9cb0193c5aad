import { createECDH, createPrivateKey, sign } from 'node:crypto';
import { derive } from './keys';

/** How the service shows pages that it is theirs. Any program may listen on its port, and pass on what it is asked. */
export interface Identity {
  /** What pages know of it: a point of the curve P-256, in Base64. */
  publicKey: string;
  /** Answers a page's challenge for the address at which it was asked: elsewhere the answer is no good. */
  answer(challenge: string, origin: string): string;
}

export function identityOf(secret: string): Identity {
  const pair = createECDH('prime256v1');
  pair.setPrivateKey(derive(secret, 'identity'));
  const point = pair.getPublicKey();
  const part = (bytes: Buffer) => bytes.toString('base64url');
  const key = createPrivateKey({
    format: 'jwk',
    key: {
      kty: 'EC',
      crv: 'P-256',
      x: part(point.subarray(1, 33)),
      y: part(point.subarray(33)),
      d: part(pair.getPrivateKey()),
    },
  });
  return {
    publicKey: point.toString('base64'),
    answer: (challenge, origin) =>
      sign('sha256', Buffer.from(`${challenge} ${origin}`), { key, dsaEncoding: 'ieee-p1363' }).toString(
        'base64',
      ),
  };
}
