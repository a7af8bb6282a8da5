/*
 * Fills the view with the title, the body and the possible answers of a notice.
 */
#include "client/features/notices/ui/default_player_notice_presenter.h"

#include "api/notices/records.h"

namespace qs::notices {

void DefaultPlayerNoticePresenter::Initialize() {
  BasePlayerNoticePresenter::Initialize();
  std::size_t index = 0;
  for (const auto& action : Details().Action) {
    if (!action) continue;
    // The index advances only past non-null actions: for {A, null, B}, A gets button 0 and B gets
    // button 1.
    View().ConfigureButton(index++, action->LocaleKey, action->Label,
                           {this, [this, action] { Spawn(SendDefaultResponse(action)); }});
  }
  View().ConfigureView(Details().Title, Details().Body);
}

}  // namespace qs::notices
