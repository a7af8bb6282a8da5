#pragma once

#include <cstdint>
#include <memory>

#include "client/gui/views/legacy_view.h"

namespace qs::monitoring {
class INewRelicEvents;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::slots {

class BetWarningModel;
class IBetConfiguration;
class IUnifiedPlayer;

// An invisible part of the game screen. It opens the bet warning when the bet rises and the model allows it.
class BetWarningWidget final : public views::PresenterBehaviour {
 public:
  void Initialize() override;

 private:
  void OnTotalBetChanged();

  views::Injected<views::IQuellstarViewManager> _viewManager;
  views::Injected<IUnifiedPlayer> _player;
  views::Injected<BetWarningModel> _betWarning;
  views::Injected<monitoring::INewRelicEvents> _monitoring;
  std::shared_ptr<IBetConfiguration> _bets;
  std::int64_t _bet = 0;  // the last one
};

}  // namespace qs::slots
