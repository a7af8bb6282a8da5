/*
 * Turns text into a picture: libqrencode lays out the grid of modules, and each pixel then looks
 * up the module it falls on.
 */
#include "engine/graphics/qr_code.h"

#include <qrencode.h>

#include <memory>

#include "base/exception.h"

namespace qs {

Picture DrawQrCode(const std::string& text, int pixelsPerModule) {
  constexpr int kQuietZone = 4;
  constexpr std::size_t kBytesPerPixel = 4;
  // Version 0 lets the library pick the smallest code that holds the text. The pointer frees the
  // code on each way out, also when an allocation below throws.
  const std::unique_ptr<QRcode, decltype(&QRcode_free)> code(QRcode_encodeString8bit(text.c_str(), 0, QR_ECLEVEL_L),
                                                             QRcode_free);
  if (!code) throw ArgumentException("This text fits into no QR code");

  const int side = (code->width + 2 * kQuietZone) * pixelsPerModule;
  Picture picture{.Width = side, .Height = side};
  picture.Pixels.reserve(kBytesPerPixel * side * side);
  for (int y = side - 1; y >= 0; --y) {  // a picture begins with its lowest row
    for (int x = 0; x < side; ++x) {
      // At 3 pixels per module, x from 0 to 11 gives columns -4 to -1, the quiet zone, and x = 12
      // gives column 0.
      const int column = x / pixelsPerModule - kQuietZone, row = y / pixelsPerModule - kQuietZone;
      const bool isInside = column >= 0 && column < code->width && row >= 0 && row < code->width;
      // Just the lowest bit of a module tells whether it is dark. isInside comes first so that the
      // quiet zone never indexes the data.
      const bool isDark = isInside && (code->data[row * code->width + column] & 1) != 0;
      const std::uint8_t grey = isDark ? 0 : 255;
      picture.Pixels.insert(picture.Pixels.end(), {grey, grey, grey, 255});
    }
  }
  return picture;
}

}  // namespace qs
