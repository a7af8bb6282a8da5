#pragma once

namespace qs::sandbox {

// Lets the client load the libraries beside this program, and lets them draw.
void UseNativeLibraries();

}  // namespace qs::sandbox
