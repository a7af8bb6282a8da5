#pragma once

#include <string>
#include <vector>

#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension_animation_model.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"

namespace qs::rewards {

// Ignores registrations and finished animations, so the answer changes only when a test sets the
// flag.
struct ScriptedTimeExtensions final : Object, IAllocatedItemTimeExtensionAnimationModel {
  bool HasActiveTimeExtensionAnimation() const override { return IsActive; }
  void RegisterAnimationTarget(const Object&, int, ShowAnimation) override {}
  void UnRegisterAnimationTarget(const Object&) override {}
  void AnimationFinished(std::shared_ptr<AllocatedItemTimeExtension>) override {}

  // While this is true, ShowRewardPackRevealCommand holds a reveal back; setting it to false lets
  // the wait end.
  bool IsActive = false;
};

// The features to which the reveal leads. Records what each was asked.
struct RevealNeighbours final : Object, zarnel::IZappyWinMetadataStore {
  // The only call that leaves a trace in `Asked`; doubting or removing an entry does nothing.
  void AddCoinZappyWinEntry() override { Asked.push_back("zappy"); }
  void DoubtCoinZappyWinEntry() override {}
  void RemoveCoinZappyWinEntry() override {}
  bool HasCoinZappyWinEntry() override { return false; }

  std::vector<std::string> Asked;
};

// The real collection of rewards, with packs made by hand.
class RevealFixture : public CollectionFixture {
 protected:
  RevealFixture() {
    Container& container = _stage.Container();
    container.Instance(_timeExtensions).As<IAllocatedItemTimeExtensionAnimationModel>();
    container.Instance(_neighbours).As<zarnel::IZappyWinMetadataStore>();
    // Must equal the name of the composition step in the installer of the reveal.
    app::BindSlot(container, "ShowRewardPackRevealCommand");
    utils::ApplicationFacade::Initialize({.CollectablesModel = _owners, .LiveOpsModel = _owners});
  }
  // The facade is static and would otherwise keep pointing to this fixture's models in the next
  // test.
  ~RevealFixture() override { utils::ApplicationFacade::Clear(); }

  // Makes one pack for each inner list, all of the same kind: {{a, b}, {c}} gives two packs, the
  // first with a and b.
  static std::shared_ptr<const RewardPacksPayload> Packs(
      const std::vector<std::vector<std::shared_ptr<IReward>>>& contents, const char* kind = "reward_pack_bronze") {
    const auto packs = std::make_shared<RewardPacksPayload>(RewardSeq());
    for (const auto& each : contents) packs->AddReward(samples::Pack(kind, each));
    return packs;
  }

  // Initialised before the constructor's body runs, which registers both objects in the container.
  const std::shared_ptr<ScriptedTimeExtensions> _timeExtensions = Make<ScriptedTimeExtensions>();
  const std::shared_ptr<RevealNeighbours> _neighbours = Make<RevealNeighbours>();
};

}  // namespace qs::rewards
