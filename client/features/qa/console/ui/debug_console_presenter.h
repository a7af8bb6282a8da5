#pragma once

#include "base/container.h"
#include "client/features/qa/console/ui/debug_console_view.h"

namespace qs::account {
class IPlayerInfoStorage;
}

namespace qs::network::push {
class IMessagingModel;
}

namespace qs::qa {

// Opens the console by a swipe from the left edge of the screen, and by the back-quote key.
class DebugConsolePresenter final : public Component {
 public:
  Ref<DebugConsoleView> View{"_view"};

  void OnCreated() override;
  void OnUpdate(float seconds) override;

  void Show();
  void Hide() { View->Hide(); }

 private:
  Container& _container = Inject<Container>();
  DebugConsoleLogListener& _log = Inject<DebugConsoleLogListener>();
  network::push::IMessagingModel& _messaging = Inject<network::push::IMessagingModel>();
  account::IPlayerInfoStorage& _player = Inject<account::IPlayerInfoStorage>();
  std::optional<float> _swipeStart;  // as a share of the screen's width
};

}  // namespace qs::qa
