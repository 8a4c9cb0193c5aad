/** Deep Research is a mode of the explorer. What the address carries goes along, and the way back skips this page. */
const query = new URLSearchParams(location.search);
if (!query.has('mode')) query.append('mode', 'deep');
location.replace(`/explorer/?${query}${location.hash}`);

export {};
