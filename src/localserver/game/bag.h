#pragma once

namespace kx {

class Role;

// These props do not expire before, such as the tickets of an event that runs.
void keepProps(Role&, int id, double until);

}  // namespace kx
