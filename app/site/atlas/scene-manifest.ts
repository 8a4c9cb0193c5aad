/** Which cards have a video on the website: at present all of them. */
const keys = Object.keys(window.CITY_MEDIA ?? {}).sort();

window.ATLAS_SCENE_VIDEOS = Object.fromEntries(keys.map((key) => [key, `media/${key}.mp4`]));
window.ATLAS_SCENE_VIDEOS_VERSION = 1;
