/*
 * Lets libFuzzer run mutated event JSON through the reader and ReadEvent and then query the state,
 * to find crashes; an Exception is an accepted answer to malformed input.
 */
#include "client/features/minigames/snowy_adventure/test/snowy_event.h"
#include "api/event_server/records.h"
#include "api/runtime/reader.h"
#include "client/features/minigames/snowy_adventure/impl/event_state.h"
#include "engine/testing/json_mutator.h"

using namespace qs;
using namespace qs::snowy_adventure;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  try {
    if (const auto event = api::Read<api::event_server::Event>({reinterpret_cast<const char*>(data), size})) {
      const EventState state = ReadEvent(*event);
      // The results don't matter: these calls only run the queries on whatever stage ReadEvent has
      // accepted.
      state.IsPlayDue();
      state.IsCompleted();
    }
  } catch (const Exception&) {
  }
  return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize,
                                               unsigned seed) {
  return MutateJson(SnowyEvent{.Rewards = {"collected", "uncollected", ""}}, data, size, maxSize, seed);
}
