/*
 * Answers whether the second form of the ladder is on and whether its intro was seen. The first
 * answer comes from the feature flags, the second from a key in the persistent store.
 */
#include "client/features/zarnel/tiers/impl/extra_tiers_v2_model.h"

#include "client/core/app/feature_flags_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/network/data_router.h"

namespace qs::zarnel {
namespace {

constexpr const char* kIntroAnimationSeenKey = "ExtraTiersV2IntroAnimationSeenKey";

}  // namespace

void ExtraTiersV2Model::Initialize() {
  _flags.AreFeatureFlagsAvailable().Bind(Action(this, &ExtraTiersV2Model::OnFlagsChanged));
  _dataRouter.Subscribe<api::shared::IPlayer>({this, &ExtraTiersV2Model::OnPlayer});
}

// The first call comes before the flags, and each restart brings new ones. So listeners are told every time.
void ExtraTiersV2Model::OnFlagsChanged() {
  // Set before the listeners are told, so that one who asks IsInitialized gets true.
  _isInitialized = true;
  OnInitialized();
}

void ExtraTiersV2Model::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  if (_account.HasChanged(*player)) ResetIntroAnimationViewed();
}

bool ExtraTiersV2Model::IsFeatureEnabled() const { return _flags.IsFeatureEnabled("zarnel_extra_tiers_v2"); }

// Only the presence of the key counts, not its value. Resetting therefore has to remove it.
bool ExtraTiersV2Model::IsIntroAnimationViewed() const { return _store.ContainsKey(kIntroAnimationSeenKey); }

void ExtraTiersV2Model::SetIntroAnimationViewed() { _store.AddOrUpdateKeyAndValue(kIntroAnimationSeenKey, "True"); }

void ExtraTiersV2Model::ResetIntroAnimationViewed() { _store.RemoveKey(kIntroAnimationSeenKey); }

}  // namespace qs::zarnel
