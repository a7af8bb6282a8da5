/*
 * Scrolls a strip over an endless virtual reel: _scrollPosition falls, and Refresh maps it to a
 * small pool of slots and redraws those whose index changed. The symbols repeat after Length()
 * entries, so positions that differ by whole loops look the same, and both the wrap and the
 * landing rest on that. Run starts a spin, SetWinResult writes the result into the symbols, and
 * after InitiateStop the calls of Update carry the reel to its landing. The second controller
 * builds a column of one-symbol reels and hands each its row of the result.
 */
#include "client/features/slots/reels/impl/reel_controller.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/core/utils/math_utils.h"
#include "engine/device/random.h"
#include "engine/platform.h"
#include "engine/ui/masks.h"

namespace qs::slots {
namespace {

using utils::MathUtils;

constexpr int kReelLoopLimit = 2;
constexpr const char* kSubReelObjectName = "SubReel";

int RandomIndex(std::size_t count) { return Platform::Get<IRandom>().Integer(0, static_cast<int>(count)); }

}  // namespace

// Slots start with an empty index, so the closing Refresh draws them all. The virtual reel has at
// least one symbol, because Length() is a divisor.
ReelController::ReelController(ReelParameters& parameters, ReelLook look)
    : _parameters(&parameters),
      _provider(look.Provider),
      _slotHeight(parameters.Rect().Size().Y / *parameters.WinSlotCount),
      _symbols(std::max(*parameters.ReelSlotCount, 1)) {
  PopulateWithRandomSymbols();
  for (int i = 0; i <= *parameters.WinSlotCount; ++i) {
    auto& slot = Instantiate(look.SpinningSymbolTemplate, &parameters.Owner());
    slot.Rect().SetSizeDelta({parameters.Rect().Size().X, _slotHeight});
    _slots.push_back({&slot});
  }
  Refresh();
}

// The position and the drawn slots stay as they are, so the reel starts from the picture it rests
// on, and new symbols appear only as slots get a new index.
void ReelController::Run() {
  _phase = Phase::Spinning;
  PopulateWithRandomSymbols();
}

void ReelController::EnableWinSymbols(const std::vector<ReelRewardData>& possibleRewards) {
  _possibleRewards = possibleRewards;
  PopulateWithRandomSymbols();
}

void ReelController::SetWinResult(const ReelWinResult& result) {
  const int rows = _parameters->WinSlotCount;
  // At -10.6 with 3 rows and 32 symbols, Offset() is -11 and the window begins at Mod(-14, 32) =
  // 18.
  _finalIndex = MathUtils::Mod(Offset() - rows, Length());
  // Random win symbols must not land, so losing ones fill the window before the result goes in. If
  // two results share a position, the later one stays.
  for (int row = 0; row < rows; ++row) SymbolAt(_finalIndex + row) = RandomLosingSymbol();
  for (const ReelSymbolData& symbol : result) SymbolAt(_finalIndex + symbol.PositionOnReel % Length()) = symbol;
  _hasWin = !result.empty();
  _hasNewResult = true;
}

void ReelController::InitiateStop(bool stopImmediately) {
  if (stopImmediately) {
    _phase = Phase::Idle;
    JumpToLanding(0);
    Refresh();
  } else if (_phase == Phase::Spinning) {
    // The reel spins on until it shows the picture with which the stop animation begins.
    const float ahead = _scrollPosition + _finalIndex - _parameters->MinimumDeltaToStop;
    // Mod keeps the trigger less than one loop ahead. At -10.6 with landing index 18 and a delta
    // of 2, ahead is 5.4 and the trigger is -16, two slots before -18.
    _positionToTriggerStopAnimation = _scrollPosition - MathUtils::Mod(ahead, static_cast<float>(Length()));
    _phase = Phase::StopRequested;
  }
}

bool ReelController::Update(float seconds) {
  if (_phase == Phase::Idle) return false;
  if (_phase == Phase::Stopping) {
    SlowDown(seconds);
  } else {
    Spin(seconds);
  }
  Refresh();
  return _phase == Phase::Idle;
}

void ReelController::HideIfWon() {
  if (_hasWin) _parameters->Owner().SetActive(false);
}

int ReelController::Offset() const { return static_cast<int>(std::floor(_scrollPosition)); }

ReelSymbolData& ReelController::SymbolAt(int index) { return _symbols[MathUtils::Mod(index, Length())]; }

ReelSymbolData ReelController::RandomLosingSymbol() const {
  return {.RandomSymbolId = RandomIndex(_provider->LoseImages.size())};
}

ReelSymbolData ReelController::RandomWinSymbol() const {
  ReelSymbolData symbol;
  if (!_possibleRewards->empty()) symbol.RewardData = (*_possibleRewards)[RandomIndex(_possibleRewards->size())];
  symbol.SymbolId = RandomIndex(_provider->WinImages.size()) + 1;
  return symbol;
}

void ReelController::PopulateWithRandomSymbols() {
  for (ReelSymbolData& symbol : _symbols) {
    // Until win symbols are enabled the reel holds only losing ones. This check also guards the
    // dereference in RandomWinSymbol.
    const bool isWin = _possibleRewards && Platform::Get<IRandom>().Real(0, 1) <= _parameters->WinSymbolDisplayChance;
    symbol = isWin ? RandomWinSymbol() : RandomLosingSymbol();
  }
}

void ReelController::Spin(float seconds) {
  _scrollPosition -= _parameters->InitialSpeed * seconds;
  // Only this phase may wrap, because the trigger of a requested stop is an absolute position. At
  // -64.5 with 32 symbols, loops is -3 and the position becomes 31.5.
  if (_phase == Phase::Spinning) {
    // Whole loops show the same symbols. Dropping them keeps the position precise however long the reel spins.
    const float loops = std::floor(_scrollPosition / Length());
    if (loops < -kReelLoopLimit) _scrollPosition -= loops * Length();
  } else if (_scrollPosition < _positionToTriggerStopAnimation) {
    _phase = Phase::Stopping;
    _stopTimer = 0;
    // The jump drops this frame's overshoot and any whole loops, so the slowdown starts exactly at
    // its first picture.
    JumpToLanding(_parameters->MinimumDeltaToStop);
  }
}

void ReelController::SlowDown(float seconds) {
  _stopTimer += seconds;
  const bool isOver = _stopTimer >= _parameters->StopDuration;
  // Past the end the curve is evaluated at 1, which also keeps a zero duration from being a
  // divisor. Landing on -_finalIndex needs a curve that ends at 1.
  const float progress = _parameters->StopCurve->Evaluate(isOver ? 1 : _stopTimer / _parameters->StopDuration);
  _scrollPosition = _parameters->MinimumDeltaToStop * (1 - progress) - _finalIndex;
  if (isOver) _phase = Phase::Idle;
}

void ReelController::JumpToLanding(float slotsBefore) {
  _scrollPosition = slotsBefore - _finalIndex;
  // A slot that already showed the landing window was drawn before the result was written there.
  if (!std::exchange(_hasNewResult, false)) return;
  for (SpinningSlotView& slot : _slots) slot.Index.reset();
}

void ReelController::Refresh() {
  RectTransform& strip = _parameters->Rect();
  strip.SetLocalPosition({strip.LocalPosition().X, _scrollPosition * _slotHeight});
  const int offset = Offset();
  const int poolSize = static_cast<int>(_slots.size());
  for (int i = 0; i < poolSize; ++i) {
    SpinningSlotView& slot = _slots[i];
    // A slot keeps its index until it leaves the window, then takes the one at the far end. With 4
    // slots, offset -11 gives 12, 13, 14, 11 and offset -12 gives 12, 13, 14, 15, so one slot is
    // redrawn.
    const int index = MathUtils::Mod(offset + i, poolSize) - offset;
    if (std::exchange(slot.Index, index) == index) continue;
    slot.ViewProperties->SetupSymbolVisuals(_provider->GetSymbolViewData(SymbolAt(index - 1)), false);
    slot.ViewProperties->Rect().SetLocalPosition({0, (index - 0.5f) * _slotHeight - strip.Size().Y / 2});
  }
}

ReelControllerWithSymbolsAsReels::ReelControllerWithSymbolsAsReels(ReelParametersWithSymbolsAsReels& parameters,
                                                                   ReelLook look) {
  const Vector2 column = parameters.Rect().Size();
  const Vector2 slot{column.X, column.Y / *parameters.WinSlotCount};
  for (int number = 1; number <= *parameters.WinSlotCount; ++number) {
    GameObject& window = parameters.Owner().AddChild(kSubReelObjectName + std::to_string(number));
    window.Add<RectMask>();
    window.Rect().SetSizeDelta(slot);
    window.Rect().SetAnchoredPosition({0, slot.Y * (number - 0.5f) - column.Y / 2});
    ReelParameters& reel = parameters.ReelTemplate.Create(&window);
    // The size is set first, because the controller takes its slot height from it.
    reel.Rect().SetSizeDelta(slot);
    _reelControllers.emplace_back(reel, look);
  }
}

void ReelControllerWithSymbolsAsReels::Run() {
  // Counts every sub-reel, also the hidden ones, which go on spinning and stopping unseen.
  _pendingAnimationCount = _reelControllers.size();
  for (ReelController& reel : _reelControllers) reel.Run();
}

void ReelControllerWithSymbolsAsReels::EnableWinSymbols(const std::vector<ReelRewardData>& possibleRewards) {
  for (ReelController& reel : _reelControllers) reel.EnableWinSymbols(possibleRewards);
}

void ReelControllerWithSymbolsAsReels::SetWinResult(const ReelWinResult& result) {
  for (int row = 0; row < std::ssize(_reelControllers); ++row) {
    ReelWinResult own;
    // The first symbol at this row counts. It is passed on without its position, since a sub-reel
    // lands it in its own row 0.
    const auto symbol = std::ranges::find(result, row, &ReelSymbolData::PositionOnReel);
    if (symbol != result.end()) own.push_back({.SymbolId = symbol->SymbolId, .RewardData = symbol->RewardData});
    _reelControllers[row].SetWinResult(own);
  }
}

void ReelControllerWithSymbolsAsReels::InitiateStop(bool stopImmediately) {
  for (ReelController& reel : _reelControllers) {
    reel.InitiateStop(stopImmediately);
    // An immediate stop leaves the sub-reel idle, so Update will not report it and can't hide it.
    if (stopImmediately) reel.HideIfWon();
  }
}

bool ReelControllerWithSymbolsAsReels::Update(float seconds) {
  bool hasStopped = false;
  for (ReelController& reel : _reelControllers) {
    if (!reel.Update(seconds)) continue;
    reel.HideIfWon();
    hasStopped = --_pendingAnimationCount == 0;
  }
  return hasStopped;
}

}  // namespace qs::slots
