// The yardstick for the application's server: the least that Node.js can do to send a file. Serves the files
// named on the command line, each at its full path.
import { createReadStream, statSync } from 'node:fs';
import { createServer } from 'node:http';
import { pipeline } from 'node:stream';

const sizes = new Map(process.argv.slice(2).map((path) => [path, statSync(path).size]));

const server = createServer((request, response) => {
  response.setHeader('Content-Length', sizes.get(request.url));
  pipeline(createReadStream(request.url), response, () => {});
});
server.listen(0, '127.0.0.1', () => console.log(`http://127.0.0.1:${server.address().port}`));
