#pragma once

namespace game {

class Expansion;

/// What keeps a plot from being sold.
enum class PlotLock { None, Prerequisites, Requirement };

/// Opens the window that sells the plot or tells what it needs, unless that is open already.
void ShowPlotOffer(const Expansion& plot, PlotLock lock);

}  // namespace game
