#pragma once

class Node;

// Round buttons in square pictures: a finger beside the drawing is meant for what lies behind.
void LetTouchesThroughClearParts(Node& control);
