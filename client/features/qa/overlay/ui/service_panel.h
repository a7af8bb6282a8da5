/*
 * Builds the panels of the profiling services in layers. ServicePanel can save and reset,
 * RecordingPanel adds named entries, and MeasuringPanel switches a service on and off and shows
 * its figures. The buttons are handled here, while derived panels say what Reset and Add do to
 * their own service. The panels hold references to the services, which must therefore outlive
 * them.
 */
#pragma once

#include <span>
#include <string>

#include "client/features/qa/overlay/ui/overlay_panel.h"

namespace qs::qa {

// Shows a profiling service, and saves what the service has recorded.
class ServicePanel : public OverlayPanel {
 public:
  Ref<Button> SaveToFileButton{"_saveToFileButton"};
  Ref<Button> SaveToServerButton{"_saveToServerButton"};
  Ref<Button> ResetButton{"_resetButton"};

  void OnCreated() override;
  void Refresh() override;

 protected:
  explicit ServicePanel(const ProfilingLog& service, ServerSuccessAction onServer = ServerSuccessAction::PrintUrl)
      : _service(service), _onServer(onServer) {}

  // Left to the derived panels, because the service is held here as const and offers only its
  // saving. The button's handler refreshes the panel afterwards.
  virtual void Reset() = 0;

 private:
  const ProfilingLog& _service;
  const ServerSuccessAction _onServer;
};

// A service for which QA can add entries: "CustomCounter-1" and so on.
class RecordingPanel : public ServicePanel {
 public:
  Ref<Button> AddButton{"_addButton"};

  void OnCreated() override;

 protected:
  RecordingPanel(const ProfilingLog& service, std::string baseName)
      : ServicePanel(service), _baseName(std::move(baseName)) {}

  virtual void Add(const std::string& name) = 0;

 private:
  const std::string _baseName;
  // Grows for the life of the panel, so a name is not given out twice by it.
  int _added = 0;
};

// A service that takes samples while it is enabled.
class MeasuringPanel : public ServicePanel {
 public:
  Ref<Button> EnableOrDisableButton{"_enableOrDisableButton"};
  Ref<Text> EnableOrDisableButtonText{"_enableOrDisableButtonText"};
  Ref<GameObject> Figures{"_figures"};
  TemplateRef<PropertyView> FigureTemplate{"_figureTemplate"};

  void OnCreated() override;
  void Refresh() override;

 protected:
  MeasuringPanel(MeasuringService& service, std::span<const Property> figures,
                 ServerSuccessAction onServer = ServerSuccessAction::PrintUrl)
      : ServicePanel(service, onServer), _service(service), _figures(figures) {}

  // Flips the flag that Refresh reads for the button's caption. A service that needs more than the
  // flag can override it.
  virtual void EnableOrDisable() { _service.ServiceRunning = !_service.ServiceRunning; }

 private:
  // The same object as the private reference in ServicePanel, but not const, since the flag has to
  // be written.
  MeasuringService& _service;
  // Does not own the figures, so the array behind it must outlive the panel.
  const std::span<const Property> _figures;
  PropertyRows _rows;
};

}  // namespace qs::qa
