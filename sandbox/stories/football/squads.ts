import { team } from '../teams';

/** Eleven who start, the keeper first, and five on the bench. */
export const FOOTBALL_TEAMS = [
  team(
    '301',
    'Brazil',
    'BRA',
    '#F7DF1E',
    'Caio Marques, Davi Rezende, Rafa Brandao, Igor Lacerda, Murilo Teles, Breno Sarmento, Juninho Prado, Otavio Fontes, Luan Siqueira, Thales Moura, Vitor Camargo, Edson Pires, Yago Nunes, Kauan Dias, Heitor Braga, Samuel Rocha',
  ),
  team(
    '302',
    'Argentina',
    'ARG',
    '#75AADB',
    'Mateo Quiroga, Thiago Ledesma, Bruno Salvat, Nico Ferrada, Facundo Iriarte, Lautaro Peralta, Tomas Ocampo, Joaquin Bustos, Franco Medrano, Ramiro Toledo, Ezequiel Luna, Santino Vera, Agustin Paz, Gaspar Rios, Ulises Correa, Benjamin Soto',
  ),
  team(
    '303',
    'France',
    'FRA',
    '#1D4ED8',
    'Hugo Lemaire, Enzo Caradec, Theo Vasseur, Malik Doumbe, Loic Perrin, Yanis Belaid, Mathis Corbel, Adrien Faure, Sami Kone, Noe Garnier, Clement Astier, Ibrahim Sow, Robin Lacaze, Maxence Oudin, Jules Tessier, Karim Haddad',
  ),
  team(
    '304',
    'Spain',
    'ESP',
    '#C60B1E',
    'Iker Montalvo, Pau Serrat, Unai Lizarra, Adri Cobos, Marc Vidal, Hector Arana, Nil Ferrer, Oriol Casals, Javi Baena, Dani Porras, Gorka Etxea, Aleix Roura, Samu Prieto, Lucas Tormo, Xabi Urrutia, Alvaro Mena',
  ),
  team(
    '305',
    'Germany',
    'GER',
    '#1F2937',
    'Jonas Reuter, Lukas Hartung, Finn Albers, Emre Aksoy, Moritz Kessler, Tim Brandner, Jannik Voss, Leon Haas, Felix Ahrens, Paul Dietz, Can Yildirim, Ole Petersen, Niklas Baum, Max Kuhnert, Ben Steiger, Julian Roth',
  ),
  team(
    '306',
    'Portugal',
    'POR',
    '#006600',
    'Tiago Sequeira, Duarte Nabais, Rui Valadas, Joao Serpa, Goncalo Matias, Afonso Leal, Martim Cunha, Vasco Teixeira, Diogo Abrantes, Simao Reis, Henrique Barros, Salvador Melo, Tomas Faria, Nuno Caldeira, Miguel Torres, Andre Quintas',
  ),
  team(
    '307',
    'Japan',
    'JPN',
    '#BC002D',
    'Haruto Kisaragi, Ren Morinaga, Sota Hayakawa, Yuma Onishi, Riku Tachibana, Kaito Murase, Daiki Hoshino, Takumi Ueda, Shun Nagai, Yuto Kuroda, Hinata Okabe, Asahi Minami, Itsuki Sawada, Koki Hirano, Ryo Tanabe, Sho Iwase',
  ),
  team(
    '308',
    'Morocco',
    'MAR',
    '#0B6B3A',
    'Yassin Belkadi, Anas Zerhouni, Ilyas Tazi, Reda Amghar, Hamza Lahlou, Soufiane Drissi, Omar Benjelloun, Mehdi Kabbaj, Bilal Sefrioui, Zakaria Naciri, Ayoub Chraibi, Taha Mansouri, Walid Ouazzani, Imad Rami, Nabil Fassi, Karim Alaoui',
  ),
];
