#pragma once

#include <string>

#include "tools/apigen/description.h"

namespace apigen {

// The files of a package. Each returns the whole text.
std::string EmitForward(const Package& package);
std::string EmitRecords(const Package& package);
std::string EmitTables(const Package& package);
std::string EmitClientHeader(const Package& package);
std::string EmitClientSource(const Package& package);

// "#include" lines for one header of each package.
std::string IncludeFrom(const std::set<std::string>& packages, const std::string& header);

}  // namespace apigen
