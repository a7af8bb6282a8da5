/*
 * Binds a feature's classes group by group, with presenters last because they need a
 * PresenterBinder that may not be bound yet.
 */
#include "client/core/wiring/installer.h"

namespace qs {

void Installer::Run(Container& container) {
  _container = &container;
  BindCommon();
  BindApi();
  BindModels();
  BindServices();
  BindCommands();
  if (const auto binder = container.Find<views::PresenterBinder>()) {
    BindPresenters(*binder);
  } else {
    // Keeps the installer in the container, where BindLatePresenters looks for it.
    container.Instance(Self(this));
  }
}

void Installer::BindLatePresenters(Container& container) {
  auto& binder = container.Get<views::PresenterBinder>();
  for (const auto& each : container.All<Installer>()) each->BindPresenters(binder);
}

}  // namespace qs
