// Lists everything that the program is made of and that others made: the packages of content/ and those of a project's
// obj/project.assets.json, each with its makers and licence, into the file given.
import { existsSync, mkdirSync, readFileSync, readdirSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";

const [assetsFile, out] = process.argv.slice(2);
const json = path => JSON.parse(readFileSync(path, "utf8"));
const modules = join(import.meta.dirname, "node_modules");
const credits = [];

for (const name of Object.keys(json(join(import.meta.dirname, "package.json")).dependencies)) {
  const folder = join(modules, name), { version, license } = json(join(folder, "package.json"));
  const info = existsSync(join(folder, "info.json")) ? json(join(folder, "info.json")) : null;
  const licence = readdirSync(folder).filter(file => /^licen[cs]e/i.test(file)).sort().at(-1);
  const words = licence ? readFileSync(join(folder, licence), "utf8").trim() : "";
  credits.push({
    name: info?.name ?? name.split("/")[1], version,
    makers: info?.author?.name ?? words.match(/^copyright.*/im)?.[0] ?? "",
    licence: info?.license?.title ?? license, text: words,
  });
}

const { libraries, packageFolders } = json(assetsFile);
for (const [id, library] of Object.entries(libraries)) {
  if (library.type !== "package") continue;
  const [name, version] = id.split("/");
  const nuspec = library.files.find(file => file.endsWith(".nuspec"));
  const path = Object.keys(packageFolders).map(folder => join(folder, library.path, nuspec)).find(existsSync);
  const tag = tag => path && readFileSync(path, "utf8").match(new RegExp(`<${tag}[^>]*>([^<]*)</${tag}>`))?.[1].trim() || "";
  credits.push({ name, version, makers: tag("authors"), licence: tag("license") || tag("licenseUrl"), text: tag("copyright") });
}

mkdirSync(dirname(out), { recursive: true });
writeFileSync(out, JSON.stringify(credits.sort((a, b) => a.name.localeCompare(b.name)), null, 1));
