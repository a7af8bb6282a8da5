#include "base/container.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"
#include "engine/engine.h"
#include "engine/platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::persistence_missions {
namespace {

// The popup closes by itself unless a reward waits. This one is from an event that is over, so the lobby doesn't offer
// it to the views that the test opens later.
constexpr const char* kReward = R"({"uncollected_rewards": [{"uncollected_reward_id": 1, "source": "objective",
    "linked_id": "any-1", "item": {"type": "liveops_collectible", "value": {"event_internal_name": "over"}}}]})";

std::shared_ptr<views::IPayloadInjector> ACompletedMission() {
  return views::Payload(missions::MakeMission("any", {missions::MakeObjective("any-1", 10)}, "persistent"));
}

void LetARewardWait(Container& client) {
  auto& backend = dynamic_cast<ScriptedBackend&>(Platform::Get<IWebTransport>());
  backend.Answer("POST /api/rewards/uncollected", {.Body = kReward});
  const auto fetch = client.Get<rewards::IUncollectedRewardsModel>().GetUncollectedRewards();
  while (fetch->State() == PromiseState::Pending) Engine::Current().Step(1.0f / 32);
}

const bool kCompletedPopup = views::ViewSample::Add(views::ViewDefinitions::PersistenceCompletedPopup,
                                                    {.Payload = ACompletedMission, .Prepare = LetARewardWait});

}  // namespace
}  // namespace qs::persistence_missions
