#pragma once

#include <string>

#include "engine/graphics/picture.h"

namespace qs {

// Draws a QR code, black on white, with a quiet zone of four modules around it. Throws ArgumentException if the text is
// empty or too long.
Picture DrawQrCode(const std::string& text, int pixelsPerModule);

}  // namespace qs
