import { expect, test } from 'vitest';
import { beaconSave } from '.';

// The save itself is among the tests of the row rules. Here nothing stands before the function, as on the hosted service.
const ask = (request: RequestInit) => beaconSave(new Request('https://project.example/', request), '', '');

test("a browser may send the application's beacon, which always comes with credentials", async () => {
  const origin = 'http://127.0.0.1:31102';
  const { ok, headers } = await ask({ method: 'OPTIONS', headers: { origin } });
  expect(ok).toBe(true);
  expect(Object.fromEntries(headers)).toMatchObject({
    'access-control-allow-origin': origin,
    'access-control-allow-credentials': 'true',
    'access-control-allow-headers': 'Content-Type',
  });
});

test.each([
  '',
  'null',
  '{"saves":[]}',
  '{"saves":"[]","access_token":"a"}',
  '{"saves":[],"access_token":"a\\nb"}',
])('the body %j is refused', async (body) => expect((await ask({ method: 'POST', body })).status).toBe(400));
