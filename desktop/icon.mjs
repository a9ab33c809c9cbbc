// Draws the program's icon into the folder given: as .ico for Windows, as .icns for macOS.
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { createRequire } from "node:module";
import { join } from "node:path";

const content = join(import.meta.dirname, "../content"), out = process.argv[2];
const sharp = createRequire(join(content, "package.json"))("sharp");
const drawing = readFileSync(join(content, "pictures/icon.svg")), width = 300;
// Twice as large and then shrunk, for smooth edges; 72 dots an inch is the size that the drawing says.
const draw = size => sharp(drawing, { density: Math.max(72, (72 * size * 2) / width) }).resize(size).png().toBuffer();
mkdirSync(out, { recursive: true });

const sizes = [16, 24, 32, 48, 64, 128, 256], pictures = await Promise.all(sizes.map(draw));
const head = Buffer.alloc(6 + 16 * sizes.length);
head.writeUInt16LE(1, 2);
head.writeUInt16LE(sizes.length, 4);
let place = head.length;
pictures.forEach((picture, i) => {
  const entry = 6 + 16 * i;
  head.writeUInt8(sizes[i] % 256, entry); // 0 stands for 256
  head.writeUInt8(sizes[i] % 256, entry + 1);
  head.writeUInt16LE(1, entry + 4);
  head.writeUInt16LE(32, entry + 6); // bits a pixel
  head.writeUInt32LE(picture.length, entry + 8);
  head.writeUInt32LE(place, entry + 12);
  place += picture.length;
});
writeFileSync(join(out, "mercavia.ico"), Buffer.concat([head, ...pictures]));

const part = (kind, data) => {
  const head = Buffer.from(kind + "size", "latin1");
  head.writeUInt32BE(data.length + 8, 4);
  return Buffer.concat([head, data]);
};
const kinds = { ic11: 32, ic12: 64, ic07: 128, ic08: 256, ic09: 512, ic10: 1024 };
const parts = await Promise.all(Object.entries(kinds).map(async ([kind, size]) => part(kind, await draw(size))));
writeFileSync(join(out, "mercavia.icns"), part("icns", Buffer.concat(parts)));
