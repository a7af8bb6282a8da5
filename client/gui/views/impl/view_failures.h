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

// Shows the player an error that requires a restart. The definition may be null.
void ReportViewFailure(const std::exception_ptr& failure, const ViewDefinition* definition,
                       errors::IErrorReporter& errorReporter, app::IRestartManager& restartManager);

}  // namespace qs::views
