#pragma once

// Makes everything that exists once. The order is behaviour: at its creation a manager joins the managers before it,
// and so hears of things before those that come later.
void CreateSingletons();
