/*
 * Feeds arbitrary bytes, zeros included, to the address parser and discards the result.
 */
#include "client/features/marketing/web_view/impl/web_view_message.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static_cast<void>(qs::marketing::WebViewMessage::Read({reinterpret_cast<const char*>(data), size}));
  return 0;
}
