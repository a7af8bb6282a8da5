/*
 * Declares two panels and the row that each of them repeats. The panels own the controls and pass
 * data to their rows every frame, while a row remembers only what it needs between two calls of
 * Show.
 */
#pragma once

#include <string>

#include "client/features/qa/overlay/ui/overlay_panel.h"
#include "engine/ui/input_field.h"

namespace qs::qa {

class FileOutputView final : public Component {
 public:
  Ref<Text> PathText{"_pathText"};
  Ref<Button> SaveAndCloseButton{"_saveAndCloseButton"};

  void OnCreated() override;
  void Show(const std::string& name, float seconds);

 private:
  // Set by each Show and read by the save button. It is empty until the first Show.
  std::string _file;
};

class FileOutputServiceView final : public OverlayPanel {
 public:
  Ref<Text> PersistentDataPathText{"_persistentDataPathText"};
  Ref<Button> ClearButton{"_clearButton"};
  Record<RowList<FileOutputView>> Rows{"_rows"};

  void OnCreated() override;
  void OnUpdate(float seconds) override;
};

class ServerOutputView final : public Component {
 public:
  Ref<Text> UrlText{"_urlText"};

  void Show(const std::string& url, ServerCallStatus status, float seconds);

 private:
  // The colour that the address fades to. It is kept between frames because a Ready status no
  // longer tells how the last call ended.
  Color _settled = kIdleColor;
};

class ServerOutputServiceView final : public OverlayPanel {
 public:
  Ref<InputField> ServerUrl{"_serverUrlInput"};
  Ref<Button> ResetUrlButton{"_resetUrlButton"};
  Ref<Button> TestConnectionButton{"_testConnectionButton"};
  Ref<Button> ClearButton{"_clearButton"};
  Record<RowList<ServerOutputView>> Rows{"_rows"};

  void OnCreated() override;
  void OnUpdate(float seconds) override;
};

}  // namespace qs::qa
