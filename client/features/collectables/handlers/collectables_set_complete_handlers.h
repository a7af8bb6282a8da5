#pragma once

#include <memory>

#include "base/container.h"
#include "client/gui/popups/listening_handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class CollectablesJackpotItemUpgradeHelper;
class ICollectablesJackpotCardsCompleteCommand;
class ICollectablesModel;
class ICollectablesSeasonEndModel;
class Set;

// Lets the player complete a set once he has all its cards. Until he does, it holds back the handlers after it.
class CollectablesSetCompleteHandler : public popups::ListeningHandler {
 public:
  bool TryExecuteAction() override;

 protected:
  // Null if there is none.
  virtual std::shared_ptr<Set> FindSet() const = 0;
  virtual bool IsReady(const Set& set) const { return true; }
  virtual void CompleteSet(const std::shared_ptr<Set>& set) = 0;

  ICollectablesModel& _collectables = Inject<ICollectablesModel>();

 private:
  void Subscribe() override;

  ICollectablesSeasonEndModel& _seasonEnd = Inject<ICollectablesSeasonEndModel>();
  std::shared_ptr<Set> _watched;  // its event must outlive the subscription
};

class CollectablesCurrentSetCompleteHandler final : public CollectablesSetCompleteHandler {
  std::shared_ptr<Set> FindSet() const override;
  void CompleteSet(const std::shared_ptr<Set>& set) override;

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

class CollectablesJackpotsSetCompleteHandler : public CollectablesSetCompleteHandler {
  std::shared_ptr<Set> FindSet() const override;
  void CompleteSet(const std::shared_ptr<Set>& set) override;

  ICollectablesJackpotCardsCompleteCommand& _complete = Inject<ICollectablesJackpotCardsCompleteCommand>();
};

// At the home, the player first sees the last letter light up.
class CollectablesHomeJackpotsSetCompleteHandler final : public CollectablesJackpotsSetCompleteHandler {
  bool IsReady(const Set& set) const override;

  CollectablesJackpotItemUpgradeHelper& _letters = Inject<CollectablesJackpotItemUpgradeHelper>();
};

}  // namespace qs::collectables
