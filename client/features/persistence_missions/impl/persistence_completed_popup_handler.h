/*
 * Declares a slot handler that stores completed missions until it acts. The model's event fills
 * the queue, and TryExecuteAction empties it from the front.
 */
#pragma once

#include <deque>
#include <memory>

#include "base/container.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/slots/base_handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::persistence_missions {

class PersistenceCompletedPopupHandler final : public slots::BaseHandler {
 public:
  // Subscribes to the model, so only completions reported after construction are queued.
  PersistenceCompletedPopupHandler();

  bool TryExecuteAction() override;

 private:
  void OnCompleted(std::shared_ptr<missions::Mission> mission);

  // Drops the missions queued before `current`; drops all of them if `current` is not queued.
  std::shared_ptr<missions::Mission> TakeUpTo(const std::shared_ptr<missions::Mission>& current);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IPersistenceModel& _persistence = Inject<IPersistenceModel>();
  // In order of completion. TakeUpTo reads the id of an entry without a null test, so null must
  // not be queued.
  std::deque<std::shared_ptr<missions::Mission>> _completed;
};

}  // namespace qs::persistence_missions
