/*
 * Runs the button that leads to the collectables, and the badge that counts unopened cards. A tap
 * travels from the view through its OpenCollectables event to the presenter, which asks for
 * landscape first and opens the collectables in the callback. The count travels the other way,
 * from the album through the presenter to the badge.
 */
#include "client/features/persistence_missions/bars/ui/persistence_lab_overdrive.h"

#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceLabOverdriveView>;

namespace qs::persistence_missions {

void PersistenceLabOverdriveView::Initialize() {
  UncollectedCardsBadge->SetActive(false);
  LabButton->Clicked += {this, [this] {
                           // Disabled before the event goes out and not enabled again by this
                           // view, so a second tap cannot start a second opening.
                           LabButton->Interactable = false;
                           OpenCollectables();
                         }};
  InfoButton->Clicked += {this, [this] { LabOverdriveTooltip->ShowToolTip(); }};
}

void PersistenceLabOverdriveView::SetUncollectedCardsCount(int count) {
  UncollectedCardsCount->SetText(std::to_string(count));
  UncollectedCardsBadge->SetActive(count > 0);
}

void PersistenceLabOverdrivePresenter::Initialize() {
  View().OpenCollectables += {this, &PersistenceLabOverdrivePresenter::OpenCollectables};
  _album = collectables::CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  // Without an album there is nothing to subscribe to. The update below still runs, gives 0 and
  // keeps the badge hidden.
  if (_album) _album->UnopenedBoxesUpdated() += {this, &PersistenceLabOverdrivePresenter::UpdateCardsCount};
  UpdateCardsCount();
}

void PersistenceLabOverdrivePresenter::UpdateCardsCount() {
  int count = 0;
  if (_album) {
    // Adds up what the boxes hold, not the boxes: two entries with counts 3 and 2 show 5.
    for (const auto& each : _album->UnopenedBoxes()) count += each->Count();
  }
  View().SetUncollectedCardsCount(count);
}

void PersistenceLabOverdrivePresenter::OpenCollectables() {
  _openInLandscape.Execute({this,
                            [this] {
                              _viewManager.ClearHistory(views::ViewDefinitions::PersistenceSlotView->LayerId);
                              _openCollectables.Execute(true, "");
                            }},
                           false);
}

}  // namespace qs::persistence_missions
