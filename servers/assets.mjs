import { createHash } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, statSync } from 'node:fs';

// The asset server: offers the files of a folder, with the catalogue that src/core/device/remote_content.h describes.
export class Assets {
  constructor(folder) {
    this.folder = folder;
  }

  answer(call, reply) {
    const name = decodeURIComponent(call.url).replace(/^\/asset\/\w+\/\d+\/\w+\//, '');
    if (name === 'catalog_vexokick.json') return reply.end(JSON.stringify({ files: this.list() }));
    const file = this.list().find((listed) => listed.name === name);
    if (!file) reply.statusCode = 404;
    return reply.end(file && readFileSync(`${this.folder}/${name}`));
  }

  // Read anew each time, so that a changed file is offered at the game's next start.
  list() {
    if (!existsSync(this.folder)) return [];
    const names = readdirSync(this.folder, { recursive: true }).filter((name) => statSync(`${this.folder}/${name}`).isFile());
    return names.map((name) => {
      const bytes = readFileSync(`${this.folder}/${name}`);
      const hash = createHash('sha256').update(bytes).digest('hex');
      return { id: `ASSET_SERVER_URL/${name}`, name, size: bytes.length, hash, labels: ['remote'] };
    });
  }
}
