/*
 * Feeds arbitrary bytes as text to the two readers of notification JSON, under libFuzzer.
 * Rejecting a text with Exception is a normal outcome; anything else that escapes stops the run.
 */
#include "base/exception.h"
#include "client/features/marketing/notifications/impl/notification_texts.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/json_mutator.h"

using namespace qs;
using namespace qs::marketing;

// What a clicked notification and the push service tell the client.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static FakePlatform platform;
  const std::string text(reinterpret_cast<const char*>(data), size);
  try {
    static_cast<void>(ReadRegistration(text));
    static_cast<void>(ReadNotification(text));
  } catch (const Exception&) {
  }
  // The platform lives as long as the process, so its log would otherwise grow with every input.
  platform.Log->Clear();
  return 0;
}

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t maxSize);

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize,
                                               unsigned seed) {
  static const Json example = Json::Parse(R"({"provider": 1, "registration_id": "a", "id": 1, "title": "a", "text": "b",
      "notification_profile": "c", "user_data": {"a": "b", "defaultAction": {"type": "action://a?b=c&d=e&=", "f": 1}}})");
  // Even seeds change raw bytes and reach broken syntax; odd ones change JSON and get past the
  // parser.
  if (seed % 2 == 0) return LLVMFuzzerMutate(data, size, maxSize);
  return MutateJson(example, data, size, maxSize, seed);
}
