/*
 * Stores the container before the binding groups run, because their helpers dereference that
 * pointer.
 */
#include "client/app/installer.h"

namespace qs {

void Installer::Run(Container& container) {
  _container = &container;
  BindCommon();
  BindApi();
  BindModels();
  BindServices();
  BindCommands();
  if (const auto binder = container.Find<views::PresenterBinder>()) BindPresenters(*binder);
}

}  // namespace qs
