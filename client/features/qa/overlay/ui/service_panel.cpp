/*
 * Wires the buttons that the service panels have in common: saving, resetting, adding entries and
 * switching a service on or off. Each level calls the OnCreated and Refresh of the level below it
 * first, and the derived panels supply the actions.
 */
#include "client/features/qa/overlay/ui/service_panel.h"

#include "base/format.h"

namespace qs::qa {

void ServicePanel::OnCreated() {
  OverlayPanel::OnCreated();
  SaveToFileButton->Clicked += {this, [this] { _service.PrintToFile(); }};
  SaveToServerButton->Clicked += {this, [this] { _service.PrintToServer(_onServer); }};
  ResetButton->Clicked += {this, [this] {
                             Reset();
                             // Shows the emptied service at once instead of up to a second later.
                             Refresh();
                           }};
}

// Saving to the server is offered only while the server counts as tested; this is checked anew on
// each refresh.
void ServicePanel::Refresh() { SaveToServerButton->Interactable = Profiling().Server->IsTested(); }

void RecordingPanel::OnCreated() {
  ServicePanel::OnCreated();
  AddButton->Clicked += {this, [this] {
                           // Counted up before use, so the first name ends in 1. A reset does not
                           // touch the number: after "CustomCounter-3" comes "CustomCounter-4".
                           Add(Format("{0}-{1}", _baseName, ++_added));
                           Refresh();
                         }};
}

void MeasuringPanel::OnCreated() {
  ServicePanel::OnCreated();
  _rows.Add(_figures, *Figures, FigureTemplate.Original());
  EnableOrDisableButton->Clicked += {this, [this] {
                                       EnableOrDisable();
                                       Refresh();
                                     }};
}

void MeasuringPanel::Refresh() {
  ServicePanel::Refresh();
  _rows.Refresh();
  EnableOrDisableButtonText->SetText(_service.ServiceRunning ? "Disable Service" : "Enable Service");
}

}  // namespace qs::qa
