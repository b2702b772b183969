#pragma once

namespace kx {

class Node;
struct Hero;

// Presents the hero whom an event gives: what `bindHero` fills, and the names "lbCountry" and "lbTypeDesc".
void bindFeaturedHero(Node&, const Hero&);

}  // namespace kx
