/*
 * Follows the rows shared in one session while their originals are deleted on one page and one of
 * them is edited on another. Both pages belong to the same user and must have settled before the
 * first goes offline, so that each starts from the same documents.
 */
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { firstNotes, openBuilder, withDocs } from '../../../../tools/testing/builder';
import { service, settle, signedIn } from '../../../../tools/testing/service';

test('a deleted sermon or study leaves the sessions where it was to be read, unless somebody has gone on writing it', async () => {
  const user = await signUp(service);
  // Each title is the document's id too, and "everybody" in it picks the share mode. The slices
  // below rely on this order.
  const titles = ['Deleted', 'Deleted, but written on', 'Deleted, but everybody’s', 'Kept'];
  const storage = {
    ...withDocs(...titles.map((title) => ({ id: title, title, sections: [{ id: 's', kind: 'point' }] }))),
    qv_journey_studies_v1: JSON.stringify({ studies: [{ id: 'Study', title: 'Study' }] }),
  };
  const desk = await openBuilder([], await signedIn(user, { storage }));
  await settle(desk);
  const laptop = await openBuilder([], await signedIn(user));
  await settle(laptop);

  const { data } = await user.client.rpc('qv_collab_create_session', {
    ...{ p_title: 'John 3', p_passage_anchor: '', p_study_objective: '', p_max_participants: 9 },
    ...{ p_facilitator_name: 'Ann', p_facilitator_color: '' },
  });
  const rows = () => user.client.from('gw_collab_shared_resources');
  const brought = async (resource_id: string, resource_type = 'builder_doc', share_mode = 'readonly') =>
    rows().insert({ session_id: data.session.id, resource_id, resource_type, share_mode });
  // Brought one after another, since the rows are compared in the order of shared_at.
  for (const title of titles)
    await brought(title, 'builder_doc', title.includes('everybody') ? 'collaborate' : 'readonly');
  await brought('Study', 'journey_study');
  const shared = async () =>
    (await rows().select('resource_id').order('shared_at')).data?.flatMap(Object.values);
  expect(await shared()).toEqual([...titles, 'Study']);

  // Keeps the deletions on this page until the other's edit has been stored.
  await desk.context().setOffline(true);
  await desk.evaluate(
    (ids) => {
      for (const id of ids) window.BX_App?.deleteDoc(id);
    },
    titles.slice(0, 3),
  );
  await laptop.evaluate((id) => window.BX_App?.openDoc(id), titles[1] as string);
  await firstNotes(laptop).fill('More');
  await settle(laptop);
  // All five are still there, as no deletion has arrived yet.
  expect(await shared()).toHaveLength(5);
  await desk.context().setOffline(false);
  // This page has neither the builder nor the studies.
  await desk.goto('/timeline/');
  // Polled, as the rows go some time after the page has loaded. Of the three deleted documents,
  // only the first loses its row.
  await expect.poll(shared).toEqual([...titles.slice(1), 'Study']);
  await desk.goto('/journey/');
  await desk.evaluate(() => window.JourneyStudies?.remove('Study'));
  await expect.poll(shared).toEqual(titles.slice(1));
});
