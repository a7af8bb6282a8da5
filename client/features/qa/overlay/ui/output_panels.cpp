/*
 * Implements the panels for file output and server output. Both rebuild their lists every frame in
 * OnUpdate by letting the rows follow the service's collection. Each row colours its own text: an
 * event sets a colour at once, and the following frames fade it towards a resting colour. Clicks
 * and edits go straight to the services, and the rows show the outcome on a later update.
 */
#include "client/features/qa/overlay/ui/output_panels.h"

#include "engine/files/folders.h"
#include "engine/platform.h"

namespace qs::qa {
namespace {

constexpr Color kUnsavedColor{1, 0.8f, 0.8f, 1};

}  // namespace

void FileOutputView::OnCreated() {
  // Reads _file at the moment of the click, so the button saves the file that the row showed last,
  // even if the row has changed its file since it was created.
  SaveAndCloseButton->Clicked += {this, [this] { Profiling().Files.Save(_file); }};
}

// A save makes the path flash. The colour then says whether the file is open.
void FileOutputView::Show(const std::string& name, float seconds) {
  _file = name;
  // The name must be a key of the collection. It is here, because OnUpdate takes the names from
  // the same collection.
  const FileOutputService::FileWriter& file = Profiling().Files.Files().at(name);
  // Kept in a local because the flash and the resting colour below must be decided from the same
  // state.
  const FileWriteState state = Profiling().Files.TakeWriteState(name);
  if (state == FileWriteState::Failure) PathText->SetColor(kUnsavedColor);
  if (state == FileWriteState::Success) PathText->SetColor(kReportedColor);
  PathText->SetText(file.FilePath);
  // The button can be used only while the file is open.
  SaveAndCloseButton->Interactable = file.IsOpen;
  const Color closed = state == FileWriteState::Failure ? kFailedColor : kIdleColor;
  // Comes after the flash, so the fade starts from the flash colour. An open file fades to
  // kOpenColor, whatever the state of the last write.
  Fade(*PathText, file.IsOpen ? kOpenColor : closed, seconds);
}

void FileOutputServiceView::OnCreated() {
  OverlayPanel::OnCreated();
  PersistentDataPathText->SetText(Platform::Get<Folders>().Persistent);
  ClearButton->Clicked += {this, [] { Profiling().Files.Reset(); }};
}

void FileOutputServiceView::OnUpdate(float seconds) {
  Rows->Follow(Profiling().Files.Files(),
               [seconds](FileOutputView& row, const auto& file) { row.Show(file.first, seconds); });
}

// A call makes its address flash, which then fades to the colour of the result.
void ServerOutputView::Show(const std::string& url, ServerCallStatus status, float seconds) {
  UrlText->SetText(url);
  // Ready brings no news, so the text goes on fading to the colour that an earlier status chose.
  if (status == ServerCallStatus::Ready) return Fade(*UrlText, _settled, seconds);
  UrlText->SetColor(kReportedColor);
  // A call in progress settles on the flash colour itself, so the text does not fade until a
  // result arrives. Success then settles on kIdleColor and other results on kFailedColor.
  _settled = status == ServerCallStatus::InProgress ? kReportedColor
             : status == ServerCallStatus::Success  ? kIdleColor
                                                    : kFailedColor;
}

void ServerOutputServiceView::OnCreated() {
  OverlayPanel::OnCreated();
  ServerUrl->SetText(Profiling().Server->ServerUrl());
  ServerUrl->EndEdit += {this, [](const std::string& url) { Profiling().Server->SetServerUrl(url); }};
  ResetUrlButton->Clicked += {this, [this] {
                                Profiling().Server->ResetServerUrl();
                                // Reads the address back from the service, as the field would
                                // otherwise keep the text typed before the reset.
                                ServerUrl->SetText(Profiling().Server->ServerUrl());
                              }};
  TestConnectionButton->Clicked += {this, [] { Profiling().Server->TestConnection(); }};
  ClearButton->Clicked += {this, [] { Profiling().Server->Reset(); }};
}

void ServerOutputServiceView::OnUpdate(float seconds) {
  Rows->Follow(Profiling().Server->ServiceCallLogs(), [seconds](ServerOutputView& row, const auto& call) {
    // The key of the log entry identifies the call, so two calls to the same address keep separate
    // states.
    row.Show(call.second.Url, Profiling().Server->TakeStatus(call.first), seconds);
  });
}

}  // namespace qs::qa
