#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "client/features/slots/reels/reel_parameters.h"
#include "client/features/slots/reels/reel_symbols.h"

namespace qs::slots {

// The templates that a reel is drawn with.
struct ReelLook {
  std::shared_ptr<const SymbolViewDataProvider> Provider;
  const SlotMachineSymbolProperties& SpinningSymbolTemplate;
};

class IReelController {
 public:
  virtual ~IReelController() = default;

  virtual void Run() = 0;
  // Refills the reel, so call it before SetWinResult. From now on win symbols with these rewards flash by.
  virtual void EnableWinSymbols(const std::vector<ReelRewardData>& possibleRewards) = 0;
  virtual void SetWinResult(const ReelWinResult& result) = 0;
  virtual void InitiateStop(bool stopImmediately) = 0;
  // Returns true in the frame in which the stop animation ends. An immediate stop has no animation.
  [[nodiscard]] virtual bool Update(float seconds) = 0;
};

// One strip. However long its virtual reel is, it draws only one symbol more than it has rows.
class ReelController final : public IReelController {
 public:
  ReelController(ReelParameters& parameters, ReelLook look);

  void Run() override;
  void EnableWinSymbols(const std::vector<ReelRewardData>& possibleRewards) override;
  void SetWinResult(const ReelWinResult& result) override;
  void InitiateStop(bool stopImmediately) override;
  bool Update(float seconds) override;

  void HideIfWon();

 private:
  enum class Phase { Idle, Spinning, StopRequested, Stopping };

  struct SpinningSlotView {
    Handle<SlotMachineSymbolProperties> ViewProperties;
    std::optional<int> Index;  // empty if it must be redrawn
  };

  int Length() const { return static_cast<int>(_symbols.size()); }
  int Offset() const;
  ReelSymbolData& SymbolAt(int index);
  ReelSymbolData RandomLosingSymbol() const;
  ReelSymbolData RandomWinSymbol() const;
  void PopulateWithRandomSymbols();
  void Spin(float seconds);
  void SlowDown(float seconds);
  void JumpToLanding(float slotsBefore);
  void Refresh();

  const Handle<ReelParameters> _parameters;
  const std::shared_ptr<const SymbolViewDataProvider> _provider;
  const float _slotHeight;
  std::vector<ReelSymbolData> _symbols;
  std::vector<SpinningSlotView> _slots;
  std::optional<std::vector<ReelRewardData>> _possibleRewards;  // empty until win symbols are enabled

  Phase _phase = Phase::Idle;
  float _scrollPosition = 0;  // in slots; it falls while the reel spins
  float _positionToTriggerStopAnimation = 0;
  float _stopTimer = 0;
  int _finalIndex = 0;  // the symbol in the bottom row after landing
  bool _hasWin = false;
  bool _hasNewResult = false;
};

// A column of one-symbol reels. One that lands a win is hidden for good, and the win symbol takes its place.
class ReelControllerWithSymbolsAsReels final : public IReelController {
 public:
  ReelControllerWithSymbolsAsReels(ReelParametersWithSymbolsAsReels& parameters, ReelLook look);

  void Run() override;
  void EnableWinSymbols(const std::vector<ReelRewardData>& possibleRewards) override;
  void SetWinResult(const ReelWinResult& result) override;
  void InitiateStop(bool stopImmediately) override;
  bool Update(float seconds) override;

 private:
  std::vector<ReelController> _reelControllers;  // bottom first
  std::size_t _pendingAnimationCount = 0;
};

}  // namespace qs::slots
