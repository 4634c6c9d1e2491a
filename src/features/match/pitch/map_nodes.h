#pragma once

class Node;
struct Pitch;

// The nodes of a pitch, below the parent and named like the map's template: one for each of its parts, at the
// part's path, and what is seen and heard of them. What collides is in the match's world alone.
Node& CreateMapNodes(const Pitch& pitch, Node& parent);
