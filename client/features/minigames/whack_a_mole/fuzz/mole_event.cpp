/*
 * Fuzzes the event model: reads the input as an event, hits each mole until it is gone and then
 * asks the model its questions about stages and rewards. The answers are dropped, because only a
 * crash or an unexpected exception counts.
 */
#include "client/features/minigames/whack_a_mole/test/mole_event.h"
#include "api/event_server/records.h"
#include "api/runtime/reader.h"
#include "client/features/minigames/whack_a_mole/impl/event_data_model.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/json_mutator.h"

using namespace qs;
using namespace qs::whack_a_mole;

namespace {

void Play(const std::shared_ptr<const api::event_server::Event>& event) {
  const auto model = Make<EventDataModel>();
  model->SetData(event);
  const auto moles = static_cast<int>(model->State().Stage.Moles.size());
  // A helmet takes one blow, so the inner loop hits a mole twice at most.
  for (int i = 0; i < moles; ++i) {
    model->GetRewardForMole(i);
    while (model->State().Stage.Moles[i].MoleActive) model->TryHitMole(i);
  }
  static_cast<void>(FromSavedData(ToSavedData(model->State().Stage)));
  model->IsLastStageCompleted();
  model->GetFinalRewardId();
  model->GetPreviousStageId();
  // GetNextStageId throws after the last stage, so it needs this check.
  if (model->HasNextStageSavedData()) model->GetNextStageId();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static FakePlatform platform;
  // A malformed event may end in an Exception. Other types of exception get out and stop the
  // fuzzer.
  try {
    const auto event = api::Read<api::event_server::Event>({reinterpret_cast<const char*>(data), size});
    if (event) Play(event);
  } catch (const Exception&) {
  }
  return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize,
                                               unsigned seed) {
  return MutateJson(MoleEvent{.Stages = 2, .RewardStage = 1, .Reward = "Complete_stage"}, data, size, maxSize, seed);
}
