/*
 * Animates a reel as a state machine driven by the frame update. SetData fills the reel and
 * creates its slots, and Spin takes the index of the win and the seconds to run. OnUpdate counts
 * one timer down, through Move until the spin time is over and then through Stop until the reel
 * rests, and redraws after each step. RevealWins ends the redrawing and shows separate slots until
 * the next Spin. The position falls, so values move down and lower indexes come in at the top.
 */
#include "client/features/store/upsale/ui/reel_view.h"

#include <algorithm>
#include <cmath>

#include "client/core/audio/audio_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/math_utils.h"

namespace qs::store {
namespace {

constexpr std::size_t kSlotViews = 4;  // three rows, and one that is coming in

}  // namespace

ReelSlotData ReelSlotData::Of(std::int64_t value, std::string assetId) {
  return {value == 0 ? "" : utils::CurrencyFormatUtil::Format(value, true), value, std::move(assetId)};
}

void ReelView::SetData(api::shared::AwardType awardType, std::vector<ReelSlotData> values) {
  // The last value moves to the front, so a, b, c is stored as c, a, b, and the indexes from Find
  // count in that order. An empty list has no last element to move.
  if (!values.empty()) std::rotate(values.begin(), values.end() - 1, values.end());
  _awardType = awardType;
  _reelValues = std::move(values);
  for (const auto& each : std::exchange(_slots, {})) Destroy(each->Owner());
  const RewardReelSlotData* templates = _reelSlotTemplateConfig->GetSlotData(awardType);
  if (!templates) return;
  for (std::size_t i = 0; i < kSlotViews; ++i) _slots.push_back(&templates->BaseReelSlotView.Create(&Owner()));
}

std::optional<int> ReelView::Find(const ReelSlotData& value) const {
  const bool isOrb = _awardType == api::shared::AwardType::RewardPack;
  const auto found = std::ranges::find_if(_reelValues, [&](const ReelSlotData& each) {
    return each.Value == value.Value && (!isOrb || each.AssetId == value.AssetId);
  });
  if (found == _reelValues.end()) return std::nullopt;
  return static_cast<int>(found - _reelValues.begin());
}

void ReelView::Spin(int winId, float seconds) {
  for (const auto& each : std::exchange(_wonSlots, {})) Destroy(each->Owner());
  _winId = winId;
  _timer = seconds;
  _landingSoundFired = false;
  _state = ReelState::Spinning;
}

void ReelView::RevealWins() {
  // In this state OnUpdate no longer calls Draw, which would switch the hidden slots on again.
  _state = ReelState::RevealWins;
  for (const auto& each : _slots) each->Owner().SetActive(false);
  const RewardReelSlotData* templates = _reelSlotTemplateConfig->GetSlotData(_awardType);
  if (!templates || _reelValues.empty()) return;
  for (int row = 0; row < 3; ++row) {
    const auto& slot = row == 1 ? templates->WonReelSlotView : templates->LostReelSlotView;
    _wonSlots.push_back(&slot.Create(&Owner()));
    Show(*_wonSlots.back(), ValueAt(_winId - 1 + row), -_slotHeight * static_cast<float>(row));
  }
}

void ReelView::OnUpdate(float seconds) {
  _timer -= seconds;
  if (_state == ReelState::Spinning) {
    Move(seconds);
  } else if (_state == ReelState::Stopping) {
    Stop();
  }
  if (_state != ReelState::RevealWins) Draw();
}

// However long the last frame was, the stop begins next to the value on which the reel lands.
void ReelView::Move(float seconds) {
  _reelSpeed = std::min(*_reelSpeed + seconds * _reelAcceleration, std::max(*_reelSpeed, *_reelMaxSpeed));
  if (_timer > 0) {
    _reelPosition -= seconds * _reelSpeed;
    return;
  }
  _state = ReelState::Stopping;
  _timer = _stopTime;
  // For a win at 5 the reel jumps to 6 and Stop takes it to 4, where Draw, with the default
  // heights, has value 5 in the middle row.
  _reelPosition = static_cast<float>(_winId + 1);
}

void ReelView::Stop() {
  const float end = static_cast<float>(_winId - 1);
  if (_timer < 0) {
    _state = ReelState::Win;
    _reelPosition = end;
  } else {
    const float progress = _stopTime > 0 ? Clamp01(1 - _timer / _stopTime) : 1;
    _reelPosition = end + 2 * (1 - _stopCurve->Evaluate(progress));
  }
  // The flag is exchanged only once the timer is below the offset, so the sound plays once per
  // spin.
  if (_timer < _landSoundOffset && !std::exchange(_landingSoundFired, true))
    audio::SharedAudioManager().Play(_landSound);
}

const ReelSlotData& ReelView::ValueAt(int index) const {
  // Needs at least one value, hence the early returns for an empty reel in Draw and RevealWins.
  return _reelValues.at(utils::LoopingUtil::GetLoopedId(index, SlotsCount()));
}

// Fills the rows from the bottom. A reel with few values shows some of them twice.
void ReelView::Draw() {
  if (_reelValues.empty() || _slotHeight <= 0) return;
  const float bottom = _reelHeight / _slotHeight + _reelPosition;
  // The position can fall below zero, where a plain cast would round up: -0.5 must give -1, not 0.
  const int lowest = static_cast<int>(std::floor(bottom));
  for (int i = 0; i < static_cast<int>(_slots.size()); ++i) {
    const float y = (bottom - static_cast<float>(lowest - i)) * _slotHeight;
    const bool isVisible = y < _reelHeight + _slotHeight;
    if (isVisible) Show(*_slots[i], ValueAt(lowest - i), y - _reelHeight);
    _slots[i]->Owner().SetActive(isVisible);
  }
}

void ReelView::Show(ReelSlotView& slot, const ReelSlotData& value, float y) const {
  slot.SetText(value.Text);
  if (_awardType == api::shared::AwardType::RewardPack && _rewardPackIconSource) {
    slot.SetImage(_rewardPackIconSource->GetAsset(value.AssetId));
  }
  slot.Rect().SetAnchoredPosition({slot.Rect().AnchoredPosition().X, y});
}

}  // namespace qs::store
