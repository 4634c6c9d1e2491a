#pragma once

// Gives the ground what it asks of the features: texts, addresses, whom to tell of a lost connection.
void ConnectGround();
