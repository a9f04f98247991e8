/*
 * Turns a document into boxes and links, which SummaryGraph then lays out. Each entry becomes a
 * box under its own key, and linksOf reads the links out of that entry's value.
 */
import { getPath } from "../../../core/support/documents/paths";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import { asText } from "../../../ui/forms/text/asText";
import type { GraphDetails, SummaryOf } from "../../sections/BuilderSection";
import { entryAt } from "../entryPath";

export type GraphPart = { id: string; name: string; value: unknown; display: GraphDetails };
type GraphLink = GraphPart & { source: string; target: string };

type Graph = { nodes: GraphPart[]; links: GraphLink[] };

/** The entries of a document as boxes, and what leads from one to another. */
export function documentGraph(document: object, block: SummaryOf<"graph">): Graph {
  const graph: Graph = { nodes: [], links: [] };
  for (const { path, title, display } of block.nodes) {
    // The path "$." takes the document's own keys as boxes; a missing part gives none.
    const entries = (path === "$." ? document : entryAt(document, path)) ?? {};
    for (const [id, value] of Object.entries(entries)) {
      graph.nodes.push({ id, name: (title && asText(getPath(value, title))) || id, value, display });
      graph.links.push(...linksOf(id, value, block.edges));
    }
  }
  return graph;
}

function linksOf(source: string, node: unknown, edges: SummaryOf<"graph">["edges"]) {
  return edges.flatMap(({ path, target, rule, display }) => {
    const items = getPath(node, path);
    // Anything but a list counts as no links.
    return (Array.isArray(items) ? items : []).flatMap((value: object, index) => {
      if (!RuleEngine.run(rule, { values: value })) return [];
      // Counted before the rule drops items, so a link keeps its item's place: the third item
      // under "next" of box "a" is "a next 3", even if the second is left out.
      const name = String(index + 1);
      return {
        id: `${source} ${path} ${name}`,
        name,
        value,
        display,
        source,
        target: asText(getPath(value, target)),
      };
    });
  });
}
