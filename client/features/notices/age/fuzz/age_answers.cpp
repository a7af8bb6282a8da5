/*
 * Feeds arbitrary bytes to the query parser, the QR code drawer and the age signal parser, to find
 * input that crashes them.
 */
#include "base/exception.h"
#include "client/features/notices/age/platform/age_signal_result.h"
#include "client/features/notices/age/platform/uni_auth_view.h"
#include "engine/graphics/qr_code.h"
#include "engine/testing/json_mutator.h"

using namespace qs;
using namespace qs::notices;

// What the phone's store and the page of an age check answer, and the address that the backend wants as a QR code.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const std::string text(reinterpret_cast<const char*>(data), size);
  // Stands outside the try blocks, so an exception from ParseQuery counts as a finding, whereas
  // the other two may refuse input with an Exception.
  static_cast<void>(ParseQuery(text));
  try {
    static_cast<void>(DrawQrCode(text, 1));
  } catch (const Exception&) {
  }
  try {
    static_cast<void>(AgeSignalResult::Parse(text).ToString());
  } catch (const Exception&) {
  }
  return 0;
}

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t maxSize);

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize,
                                               unsigned seed) {
  static const Json example = Json::Parse(R"({"Status": "Verified", "VerificationMethod": 1, "ErrorCode": "NoError",
      "AgeLower": 18, "AgeUpper": null, "Retryable": false, "RawResponse": "quellstar://age?status=ok&code=%20"})");
  // Even seeds change raw bytes; odd seeds vary the JSON example, which gets past the parser's
  // first checks more often.
  if (seed % 2 == 0) return LLVMFuzzerMutate(data, size, maxSize);
  return MutateJson(example, data, size, maxSize, seed);
}
