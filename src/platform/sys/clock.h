#pragma once

namespace kx {

// Whether a time service has set the system's clock lately. False, too, where none does.
bool clockIsSynchronized();

}  // namespace kx
