#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"

namespace qs::views {

// Gives the parts of one screen their presenters.
class SubViewInitialiser final : public ISubViewInitialiser {
 public:
  SubViewInitialiser(PresenterBinder& presenters, std::shared_ptr<IPayloadInjector> payload)
      : _presenters(presenters), _payload(std::move(payload)) {}

  // Set when the root view is initialised; null if it has no presenter.
  const std::shared_ptr<ViewPresenter>& RootPresenter() const { return _rootPresenter; }

  void InitialiseSubView(ISubView& part) override;
  void DestroySubView(ISubView& part) override;

 private:
  PresenterBinder& _presenters;
  const std::shared_ptr<IPayloadInjector> _payload;
  std::shared_ptr<ViewPresenter> _rootPresenter;
};

}  // namespace qs::views
