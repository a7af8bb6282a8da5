#pragma once

namespace qs::views {
class PresenterBinder;
}

namespace qs::lobby {

// For the lobby's installer.
void BindStripPresenters(views::PresenterBinder& binder);

}  // namespace qs::lobby
