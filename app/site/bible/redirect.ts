/** The reader's old address: links to a passage go on to it, and the way back skips this page. */
location.replace(`/read/${location.search}${location.hash}`);
