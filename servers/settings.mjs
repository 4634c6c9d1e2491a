import { readFileSync } from 'node:fs';

// The settings that the game reads too: the environment wins over the file.
export function readSettings() {
  const text = readFileSync(new URL('../settings/local.conf', import.meta.url), 'utf8');
  const settings = {};
  for (const line of text.split('\n')) {
    const equals = line.indexOf('=');
    if (equals < 1 || line.startsWith('#')) continue;
    const name = line.slice(0, equals);
    settings[name] = process.env[`VEXO_${name}`] ?? line.slice(equals + 1);
  }
  return settings;
}
