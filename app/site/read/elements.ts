export { elementById as element } from '../lib/page/page';
