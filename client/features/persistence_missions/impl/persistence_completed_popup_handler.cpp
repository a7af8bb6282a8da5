#include <deque>
#include <utility>

#include "client/features/missions/persistence_extensions.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/slots/base_handler.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

using missions::Mission;

class PersistenceCompletedPopupHandler final : public BaseHandler {
 public:
  PersistenceCompletedPopupHandler() {
    _persistence.PersistenceMissionCompleted += {this, &PersistenceCompletedPopupHandler::OnCompleted};
  }

  bool TryExecuteAction() override {
    const auto mission = TakeUpTo(_persistence.CurrentPersistenceMission().Value());
    if (!mission) return false;
    // A map (version 4) shows its own celebration, so it needs no popup.
    if (!missions::PersistenceExtensions::IsPersistenceV4Mission(mission)) {
      _viewManager.OpenView(views::ViewDefinitions::PersistenceCompletedPopup, {.Payload = views::Payload(mission)});
    }
    return true;
  }

  void Destroy() override {
    _persistence.PersistenceMissionCompleted -= {this, &PersistenceCompletedPopupHandler::OnCompleted};
  }

 private:
  void OnCompleted(std::shared_ptr<Mission> mission) {
    _completed.push_back(std::move(mission));
    ActOrStopAutoSpin();
  }

  // Drops the missions queued before `current`; drops all of them if `current` is not queued.
  std::shared_ptr<Mission> TakeUpTo(const std::shared_ptr<Mission>& current) {
    while (!_completed.empty()) {
      const auto mission = _completed.front();
      _completed.pop_front();
      if (current && mission->InstanceId == current->InstanceId) return mission;
    }
    return nullptr;
  }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  persistence_missions::IPersistenceModel& _persistence = Inject<persistence_missions::IPersistenceModel>();
  std::deque<std::shared_ptr<Mission>> _completed;
};

const HandlerSlot kPersistenceCompletedPopupHandlerSlot(
    "PersistenceCompletedPopupHandler",
    MakeHandler<PersistenceCompletedPopupHandler, slots::IUnifiedPlayer, persistence_missions::IPersistenceModel>);

}  // namespace
}  // namespace qs::popups
