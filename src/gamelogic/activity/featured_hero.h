#pragma once

namespace kx {

class Node;
struct Hero;

// Shows the featured hero of an event: the controls of `bindHero`, and the labels "lbCountry" and "lbTypeDesc".
void bindFeaturedHero(Node&, const Hero&);

}  // namespace kx
