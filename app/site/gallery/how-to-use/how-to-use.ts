import { elementById } from '../../lib/page/page';

// This edition hides every link to the website's page of tutorials. Here, the link is what one has come to see.
const link = elementById('learnProgressNext');
const show = () => link.style.getPropertyValue('display') && link.style.removeProperty('display');
new MutationObserver(show).observe(link, { attributeFilter: ['style'] });
show();
