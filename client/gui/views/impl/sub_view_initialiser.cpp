/*
 * Initialises a part of a screen before creating its presenter, and on destruction disposes the
 * part before its presenter goes.
 */
#include "client/gui/views/impl/sub_view_initialiser.h"

namespace qs::views {

void SubViewInitialiser::InitialiseSubView(ISubView& part) {
  part.Initialize();
  const auto presenter = _presenters.CreatePresenter(dynamic_cast<Component&>(part), _payload);
  // Presenters of parts other than the root view are not kept here.
  if (!presenter || !dynamic_cast<IRootView*>(&part)) return;
  _rootPresenter = std::dynamic_pointer_cast<ViewPresenter>(presenter);
  if (!_rootPresenter) throw InvalidCastException(presenter->Type().Name() + " cannot be the presenter of a screen");
}

void SubViewInitialiser::DestroySubView(ISubView& part) {
  part.Dispose();
  _presenters.DestroyPresenter(dynamic_cast<Component&>(part));
}

}  // namespace qs::views
