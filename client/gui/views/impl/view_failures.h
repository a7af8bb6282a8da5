#pragma once

#include <exception>

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::views {

struct ViewDefinition;

// Tells the player of an error from which only a restart helps. The definition may be unknown.
void ReportViewFailure(const std::exception_ptr& failure, const ViewDefinition* definition,
                       errors::IErrorReporter& errorReporter, app::IRestartManager& restartManager);

}  // namespace qs::views
