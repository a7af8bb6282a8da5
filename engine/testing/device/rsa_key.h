#pragma once

#include <string>

namespace qs {

// A 2048-bit private key as a PKCS#8 PEM text. It is generated once for each run of the program, because that is slow.
const std::string& TestRsaKey();

}  // namespace qs
