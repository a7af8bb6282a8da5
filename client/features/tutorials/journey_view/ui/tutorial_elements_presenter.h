#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "client/features/tutorials/journey_view/tutorial_elements_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::tutorials {

class IJourneysTutorialManagerBase;

// Keeps the elements of a screen in the store while the screen is open. Searches the screen only if a tutorial is due.
class TutorialElementsPresenter final : public views::BasePresenter<TutorialElementsSubview> {
 public:
  void Initialize() override;
  void Dispose() override { _store.ClearTutorialElements(View().TutorialElements()); }

 private:
  void OnReady();

  ITutorialElementsStore& _store = Inject<ITutorialElementsStore>();
  const std::vector<std::shared_ptr<IJourneysTutorialManagerBase>> _tutorials =
      Inject<Container>().All<IJourneysTutorialManagerBase>();
};

}  // namespace qs::tutorials
