#pragma once

// Gives the vocabulary what it asks of the application: texts, addresses, the kind of device.
void ConnectModel();
