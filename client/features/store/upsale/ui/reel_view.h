#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "client/core/audio/audio_config.h"
#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "client/features/store/upsale/ui/upsale_reward_data.h"
#include "engine/motion/curve.h"

namespace qs::store {

// One value on a reel.
struct ReelSlotData {
  std::string Text;  // empty for 0
  std::int64_t Value = 0;
  std::string AssetId;  // of the orb; otherwise empty

  static ReelSlotData Of(std::int64_t value, std::string assetId);
};

enum class ReelState { Idle, Spinning, Stopping, Win, RevealWins };

// A reel with the possible values of one award. It spins for a given time and then lands on a given value, which ends
// in the middle of its three rows.
class ReelView final : public Component {
 public:
  void SetData(api::shared::AwardType awardType, std::vector<ReelSlotData> values);
  api::shared::AwardType AwardType() const { return _awardType; }
  ReelState State() const { return _state; }
  int SlotsCount() const { return static_cast<int>(_reelValues.size()); }
  const ReelSlotData& CurrentWin() const { return ValueAt(_winId); }

  // Orbs must also be of the same kind.
  std::optional<int> Find(const ReelSlotData& value) const;
  void Replace(int index, ReelSlotData value) { _reelValues.at(index) = std::move(value); }

  void Spin(int winId, float seconds);
  // Replaces the reel by a slot for the win, between slots for its neighbours.
  void RevealWins();
  void Draw();

  void OnUpdate(float seconds) override;

 private:
  const ReelSlotData& ValueAt(int index) const;  // any index: the reel is endless
  void Show(ReelSlotView& slot, const ReelSlotData& value, float y) const;
  void Move(float seconds);
  void Stop();

  Setting<float> _slotHeight{"_slotHeight", 100};
  Setting<float> _reelHeight{"_reelHeight", 300};
  Setting<float> _reelSpeed{"_reelSpeed"};  // in slots a second, like the next ones
  Setting<float> _reelMaxSpeed{"_reelMaxSpeed", 20};
  Setting<float> _reelAcceleration{"_reelAcceleration", 10};
  Setting<float> _stopTime{"_stopTime", 0.3f};
  Setting<Curve> _stopCurve{"_stopCurve"};
  Asset<audio::AudioConfig> _landSound{"_landSound", Presence::Optional};
  Setting<float> _landSoundOffset{"_landSoundOffset", 0.15f};  // before the end of the stop
  Asset<UpsaleRewardReelSlotTemplateConfig> _reelSlotTemplateConfig{"_reelSlotTemplateConfig"};
  Asset<rewards::RewardPackIconSource> _rewardPackIconSource{"_rewardPackIconSource", Presence::Optional};

  api::shared::AwardType _awardType{};
  std::vector<ReelSlotData> _reelValues;
  std::vector<Handle<ReelSlotView>> _slots;
  std::vector<Handle<ReelSlotView>> _wonSlots;
  ReelState _state = ReelState::Idle;
  float _reelPosition = 0;  // in slots; it falls while the reel spins
  float _timer = 0;         // until the stop begins, then until it ends
  int _winId = 0;
  bool _landingSoundFired = false;
};

}  // namespace qs::store
